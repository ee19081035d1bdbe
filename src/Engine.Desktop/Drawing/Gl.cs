/*
 * Holds OpenGL entry points as static function pointers, with the constants and small wrappers
 * that go with them. Load fills all the pointers from raylib's native library; before that they
 * are null, and calling one brings the process down. Afterwards GpuMesh and GpuProgram call most
 * of them directly, while the wrappers here turn calls that answer through a pointer into ordinary
 * return values. The calls act on the OpenGL context of the current thread, and many depend on
 * what was bound before.
 */
using System.Runtime.InteropServices;
using System.Text;
using Raylib_cs;

namespace Tavrin.Engine.Desktop;

/// <summary>The OpenGL functions that the drawing calls, as raylib's loader found them. Ready once a window is open.</summary>
static unsafe class Gl
{
    public const int Triangles = 4;
    public const int UnsignedByte = 0x1401, Byte = 0x1400, UnsignedInt = 0x1405, Float = 0x1406;
    public const int ArrayBuffer = 0x8892, ElementBuffer = 0x8893, StreamDraw = 0x88E0, StaticDraw = 0x88E4;
    /// <summary>
    /// CompileStatus is asked of a shader through GetShader, LinkStatus and ActiveUniforms of a
    /// whole program through GetProgram.
    /// </summary>
    public const int VertexShader = 0x8B31, FragmentShader = 0x8B30, CompileStatus = 0x8B81, LinkStatus = 0x8B82, ActiveUniforms = 0x8B86;
    /// <summary>
    /// Texture units are numbered upwards from Texture0, so unit 8 is 0x84C0 + 8 = 0x84C8.
    /// ActiveTexture takes that sum, but a sampler uniform takes the plain 8.
    /// </summary>
    public const int Texture2D = 0x0DE1, Texture0 = 0x84C0, Sampler2D = 0x8B5E;
    public const int MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, CompareMode = 0x884C, CompareFunction = 0x884D, CompareToTexture = 0x884E;
    /// <summary>
    /// LinearMipmapLinear is valid only as a MinFilter, and the texture then needs its smaller
    /// levels, which GenerateMipmap can make.
    /// </summary>
    public const int Nearest = 0x2600, Linear = 0x2601, LinearMipmapLinear = 0x2703, Repeat = 0x2901, ClampToEdge = 0x812F;
    public const int Rgba = 0x1908, Rgba8 = 0x8058, DepthComponent = 0x1902, DepthComponent24 = 0x81A6;
    /// <summary>
    /// Binding to Framebuffer sets both the read and the draw target; the other two set one each,
    /// as BlitFramebuffer needs to copy between two framebuffers.
    /// </summary>
    public const int Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Renderbuffer = 0x8D41;
    public const int ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00;
    /// <summary>
    /// These are flags: both together, 0x4100, clear or copy colour and depth in one call.
    /// </summary>
    public const int ColorBit = 0x4000, DepthBit = 0x100;
    public const int DepthTest = 0x0B71, CullFace = 0x0B44, Blend = 0x0BE2, ScissorTest = 0x0C11;
    public const int LessEqual = 0x0203, Clockwise = 0x0900, Back = 0x0405;
    public const int One = 1, SourceAlpha = 0x0302, OneMinusSourceAlpha = 0x0303;
    public const int RendererName = 0x1F01, Version = 0x1F02, MaxSamples = 0x8D57;
    const int InfoLogLength = 0x8B84;

    /// <summary>
    /// Functions of one signature share a declaration. The addresses are known only at run time, so
    /// these are fields that Load fills. OpenGL's enums are 32 bits wide, which is why int serves
    /// for them.
    /// </summary>
    public static delegate* unmanaged<int, void> Enable, Disable, DepthFunc, FrontFace, CullSide, ActiveTexture, Clear, GenerateMipmap, DrawBuffer;
    /// <summary>
    /// A byte stands for OpenGL's one-byte boolean, 0 or 1. While the depth mask is 0, Clear leaves
    /// the depth buffer as it is too.
    /// </summary>
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<byte, byte, byte, byte, void> ColorMask;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<int, int, int, int, void> Viewport, Scissor, BlendFuncSeparate;
    public static delegate* unmanaged<uint, void> UseProgram, BindVertexArray, EnableVertexAttribArray, DeleteShader;
    public static delegate* unmanaged<int, uint*, void> GenBuffers, DeleteBuffers, GenVertexArrays, DeleteVertexArrays, GenTextures, DeleteTextures;
    public static delegate* unmanaged<int, uint*, void> GenFramebuffers, DeleteFramebuffers, GenRenderbuffers, DeleteRenderbuffers;
    public static delegate* unmanaged<int, uint, void> BindBuffer, BindTexture, BindFramebuffer, BindRenderbuffer;
    /// <summary>
    /// The size is in bytes and as wide as a pointer. Null data reserves the storage without
    /// filling it.
    /// </summary>
    public static delegate* unmanaged<int, nint, void*, int, void> BufferData;
    /// <summary>
    /// The last argument is a byte offset into the buffer that is bound to ArrayBuffer at the time
    /// of this call, so the buffer must be bound first.
    /// </summary>
    public static delegate* unmanaged<uint, int, int, byte, int, nint, void> VertexAttribPointer;
    public static delegate* unmanaged<uint, uint, void> VertexAttribDivisor, AttachShader;
    public static delegate* unmanaged<int, int, int, void> DrawArrays, TexParameter;
    public static delegate* unmanaged<int, int, int, nint, void> DrawElements;
    /// <summary>
    /// The last argument is the number of copies. There is none for the first copy, so GpuMesh.Draw
    /// moves the attribute offsets instead.
    /// </summary>
    public static delegate* unmanaged<int, int, int, nint, int, void> DrawElementsInstanced;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> TexImage2D, TexSubImage2D;
    public static delegate* unmanaged<int, int, int, int, int, int, void*, void> ReadPixels;
    public static delegate* unmanaged<int, int, int, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<int, int, int, uint, void> FramebufferRenderbuffer;
    public static delegate* unmanaged<int, int, int, int, int, void> RenderbufferStorageMultisample;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer;
    public static delegate* unmanaged<int, uint> CreateShader;
    public static delegate* unmanaged<uint> CreateProgram;
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint, void> CompileShader, LinkProgram;
    public static delegate* unmanaged<uint, int, int*, void> GetShader, GetProgram;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog;
    public static delegate* unmanaged<uint, uint, int, int*, int*, int*, byte*, void> GetActiveUniform;
    /// <summary>
    /// The name must end in a zero byte. The answer is -1 for a name that is no active uniform.
    /// </summary>
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    public static delegate* unmanaged<int, int, void> Uniform1I;
    /// <summary>
    /// The second argument counts whole vectors, not floats. Uniform calls change the program that
    /// is in use, so UseProgram comes first.
    /// </summary>
    public static delegate* unmanaged<int, int, float*, void> Uniform1, Uniform2, Uniform3, Uniform4;
    /// <summary>
    /// The byte says whether to transpose. GpuProgram passes 1, so the matrix is read from memory
    /// row by row.
    /// </summary>
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4;
    public static delegate* unmanaged<int, byte*> GetString;
    public static delegate* unmanaged<int, int*, void> GetNumber;

    /// <summary>
    /// Needs an open window, because raylib looks up the functions only once it has a context. Run
    /// earlier, it would copy empty pointers without an error.
    /// </summary>
    public static void Load()
    {
        var library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        // The export is a variable that holds the function's address, not the function itself,
        // hence the read through the pointer. "Enable" reads glad_glEnable. A misspelt name throws
        // here.
        nint Find(string name) => *(nint*)NativeLibrary.GetExport(library, "glad_gl" + name);

        // Nothing checks these signatures against the native functions: a wrong parameter type
        // compiles and then corrupts the call.
        Enable = (delegate* unmanaged<int, void>)Find("Enable");
        Disable = (delegate* unmanaged<int, void>)Find("Disable");
        DepthFunc = (delegate* unmanaged<int, void>)Find("DepthFunc");
        FrontFace = (delegate* unmanaged<int, void>)Find("FrontFace");
        // The field has another name than the function because CullFace is already the constant
        // for Enable.
        CullSide = (delegate* unmanaged<int, void>)Find("CullFace");
        ActiveTexture = (delegate* unmanaged<int, void>)Find("ActiveTexture");
        Clear = (delegate* unmanaged<int, void>)Find("Clear");
        GenerateMipmap = (delegate* unmanaged<int, void>)Find("GenerateMipmap");
        DrawBuffer = (delegate* unmanaged<int, void>)Find("DrawBuffer");
        DepthMask = (delegate* unmanaged<byte, void>)Find("DepthMask");
        ColorMask = (delegate* unmanaged<byte, byte, byte, byte, void>)Find("ColorMask");
        ClearColor = (delegate* unmanaged<float, float, float, float, void>)Find("ClearColor");
        Viewport = (delegate* unmanaged<int, int, int, int, void>)Find("Viewport");
        Scissor = (delegate* unmanaged<int, int, int, int, void>)Find("Scissor");
        BlendFuncSeparate = (delegate* unmanaged<int, int, int, int, void>)Find("BlendFuncSeparate");
        UseProgram = (delegate* unmanaged<uint, void>)Find("UseProgram");
        BindVertexArray = (delegate* unmanaged<uint, void>)Find("BindVertexArray");
        EnableVertexAttribArray = (delegate* unmanaged<uint, void>)Find("EnableVertexAttribArray");
        DeleteShader = (delegate* unmanaged<uint, void>)Find("DeleteShader");
        GenBuffers = (delegate* unmanaged<int, uint*, void>)Find("GenBuffers");
        DeleteBuffers = (delegate* unmanaged<int, uint*, void>)Find("DeleteBuffers");
        GenVertexArrays = (delegate* unmanaged<int, uint*, void>)Find("GenVertexArrays");
        DeleteVertexArrays = (delegate* unmanaged<int, uint*, void>)Find("DeleteVertexArrays");
        GenTextures = (delegate* unmanaged<int, uint*, void>)Find("GenTextures");
        DeleteTextures = (delegate* unmanaged<int, uint*, void>)Find("DeleteTextures");
        GenFramebuffers = (delegate* unmanaged<int, uint*, void>)Find("GenFramebuffers");
        DeleteFramebuffers = (delegate* unmanaged<int, uint*, void>)Find("DeleteFramebuffers");
        GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("GenRenderbuffers");
        DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("DeleteRenderbuffers");
        BindBuffer = (delegate* unmanaged<int, uint, void>)Find("BindBuffer");
        BindTexture = (delegate* unmanaged<int, uint, void>)Find("BindTexture");
        BindFramebuffer = (delegate* unmanaged<int, uint, void>)Find("BindFramebuffer");
        BindRenderbuffer = (delegate* unmanaged<int, uint, void>)Find("BindRenderbuffer");
        BufferData = (delegate* unmanaged<int, nint, void*, int, void>)Find("BufferData");
        VertexAttribPointer = (delegate* unmanaged<uint, int, int, byte, int, nint, void>)Find("VertexAttribPointer");
        VertexAttribDivisor = (delegate* unmanaged<uint, uint, void>)Find("VertexAttribDivisor");
        AttachShader = (delegate* unmanaged<uint, uint, void>)Find("AttachShader");
        DrawArrays = (delegate* unmanaged<int, int, int, void>)Find("DrawArrays");
        TexParameter = (delegate* unmanaged<int, int, int, void>)Find("TexParameteri");
        DrawElements = (delegate* unmanaged<int, int, int, nint, void>)Find("DrawElements");
        DrawElementsInstanced = (delegate* unmanaged<int, int, int, nint, int, void>)Find("DrawElementsInstanced");
        TexImage2D = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("TexImage2D");
        TexSubImage2D = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("TexSubImage2D");
        ReadPixels = (delegate* unmanaged<int, int, int, int, int, int, void*, void>)Find("ReadPixels");
        FramebufferTexture2D = (delegate* unmanaged<int, int, int, uint, int, void>)Find("FramebufferTexture2D");
        FramebufferRenderbuffer = (delegate* unmanaged<int, int, int, uint, void>)Find("FramebufferRenderbuffer");
        RenderbufferStorageMultisample = (delegate* unmanaged<int, int, int, int, int, void>)Find("RenderbufferStorageMultisample");
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find("BlitFramebuffer");
        CreateShader = (delegate* unmanaged<int, uint>)Find("CreateShader");
        CreateProgram = (delegate* unmanaged<uint>)Find("CreateProgram");
        ShaderSource = (delegate* unmanaged<uint, int, byte**, int*, void>)Find("ShaderSource");
        CompileShader = (delegate* unmanaged<uint, void>)Find("CompileShader");
        LinkProgram = (delegate* unmanaged<uint, void>)Find("LinkProgram");
        GetShader = (delegate* unmanaged<uint, int, int*, void>)Find("GetShaderiv");
        GetProgram = (delegate* unmanaged<uint, int, int*, void>)Find("GetProgramiv");
        GetShaderInfoLog = (delegate* unmanaged<uint, int, int*, byte*, void>)Find("GetShaderInfoLog");
        GetActiveUniform = (delegate* unmanaged<uint, uint, int, int*, int*, int*, byte*, void>)Find("GetActiveUniform");
        GetUniformLocation = (delegate* unmanaged<uint, byte*, int>)Find("GetUniformLocation");
        Uniform1I = (delegate* unmanaged<int, int, void>)Find("Uniform1i");
        Uniform1 = (delegate* unmanaged<int, int, float*, void>)Find("Uniform1fv");
        Uniform2 = (delegate* unmanaged<int, int, float*, void>)Find("Uniform2fv");
        Uniform3 = (delegate* unmanaged<int, int, float*, void>)Find("Uniform3fv");
        Uniform4 = (delegate* unmanaged<int, int, float*, void>)Find("Uniform4fv");
        UniformMatrix4 = (delegate* unmanaged<int, int, byte, float*, void>)Find("UniformMatrix4fv");
        GetString = (delegate* unmanaged<int, byte*>)Find("GetString");
        GetNumber = (delegate* unmanaged<int, int*, void>)Find("GetIntegerv");
    }

    /// <summary>
    /// The string belongs to the driver and is copied here, so nothing has to be freed. A null
    /// answer becomes an empty text.
    /// </summary>
    public static string Text(int name) => Marshal.PtrToStringUTF8((nint)GetString(name)) ?? "";

    /// <summary>
    /// Only for names that answer with a single number: one with several, such as the viewport's
    /// four, would write past the variable.
    /// </summary>
    public static int Number(int name)
    {
        int value;
        GetNumber(name, &value);
        return value;
    }

    /// <summary>
    /// The caller owns the id and gives it back through DeleteBuffers, as GpuMesh.Free does. The
    /// buffer has no storage until BufferData is called.
    /// </summary>
    public static uint NewBuffer()
    {
        uint id;
        GenBuffers(1, &id);
        return id;
    }

    public static uint NewVertexArray()
    {
        uint id;
        GenVertexArrays(1, &id);
        return id;
    }

    public static uint NewTexture()
    {
        uint id;
        GenTextures(1, &id);
        return id;
    }

    public static uint NewFramebuffer()
    {
        uint id;
        GenFramebuffers(1, &id);
        return id;
    }

    /// <summary>Compiles one half of a program; null and a message when it has an error.</summary>
    public static uint? Compile(int kind, string source, out string error)
    {
        var shader = CreateShader(kind);
        // The length is passed along in bytes, so the source needs no zero at its end, and
        // characters beyond ASCII count correctly.
        var bytes = Encoding.UTF8.GetBytes(source);
        fixed (byte* start = bytes)
        {
            // OpenGL expects an array of texts and one of lengths. With a single text, the
            // addresses of two locals do; a fixed pointer's own address cannot be taken, so it is
            // copied first.
            var text = start;
            var length = bytes.Length;
            // The source is copied during this call, so the bytes need not stay pinned for the
            // compiling.
            ShaderSource(shader, 1, &text, &length);
        }
        CompileShader(shader);
        int ok, size;
        GetShader(shader, CompileStatus, &ok);
        GetShader(shader, InfoLogLength, &size);
        // The reported size includes the closing zero, and is 0 without a log. The extra byte
        // keeps the array from being empty, which would make the fixed pointer null.
        var log = new byte[size + 1];
        // Size goes in as the room available and comes back as the length without the zero. For
        // the log "abc" it is 4 before and 3 after, in an array of 5 bytes.
        fixed (byte* start = log) GetShaderInfoLog(shader, size, &size, start);
        // Set on success too, since a driver may log warnings, so only a null result means
        // failure.
        error = Encoding.UTF8.GetString(log, 0, size);
        if (ok != 0) return shader;
        // A failed shader is deleted here, so the caller has an id to look after only on success.
        DeleteShader(shader);
        return null;
    }
}
